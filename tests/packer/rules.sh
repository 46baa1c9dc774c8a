#!/usr/bin/env bash
# rules.sh PACKER: packs every way to write a condition or a cue and compares the bytes, then makes a writer's mistakes.
source "$(dirname "$0")/common.sh"
count() { printf "\\x$(printf %02x $(($1 % 256)))\\x$(printf %02x $(($1 / 256)))"; }

put content/places.txt 'music bgm/\neffects audio/\nvideo video/\nstudio'
put content/pictures/a.txt '[studio]\nsea box 16x9'
put content/sounds/a.txt '[effects]\nping\n  bell A4\n[music]\ntune\n  bell A4'
put content/films/a.txt '[video]\nA01A00/dawn sound=tune\n  shot sea 0.1'
put content/skeletons/scene/A01A00/quay/pictures.txt 'post box 8x8'
put content/skeletons/scene/A01A00/quay/skeleton.json '{"armatures": [{"name": "scene", "bones": [{"name": "lantern_C"}]}]}'
put $guide/Chapter.txt 'code\nA01A000\nA01A001'
put $guide/Scene.txt 'code | ChapterCode | Chapter | Sub1 | Level | Image | Name | Available\nquay | A01A000 | | | | | Quay'
put $guide/Chapter_Stat.txt 'code | Chapter | Sub | Level | Type\nA01A000 | | | | S\nA01A000 | | | | C\nA01A000 | | | | H'
put $guide/Char.txt 'id | Image | Name | Cue\n0 | | | 4'
for row in Inventory:oil monologue:thought Popup:map Mission:find Ment:cold Skill:7; do put "$guide/${row%:*}.txt" "code\n${row#*:}"; done
script='code | A | B | C | Link | Speaker | Align | Script.ko | Script.en | Script.ja'
put content/tables/script/a01a000.txt "$script\nhello | | | | who | | | Hello\nwho | | | | t | | | <font color='#fff'>Who?</font>#Pip#pip#9#late"

# What is written, and what the game reads for it.
conditions='tap lantern:0!lantern|tap lantern eye=off:0!lantern;1|tap lantern eye=on:0!lantern;2|n above 1:1!n;0;1|n below -1:1!n;1;-1|n is 2:1!n;2;2
n is not 3:1!n;3;3|playing 4:2!4;0|not playing 4:2!4;1|chose pip:3!pip|in quay:4!quay|start:5!|skill 7:6!7|strong sense:7!2;0
weak conversation:7!3;1|using oil:8!oil;0|not using oil:8!oil;1|holding oil:8!oil;2|too late late:9!late'
cues='say hello:0!hello|movie dawn:1!dawn|go quay:2!quay|go quay fade=0.5:2!quay;0.5|music tune:3!tune|music tune movies=keep:3!tune;1
music off:3!off|lamp clue on:4!0;0|lamp conversation off:4!2;1|monologue thought:5!thought|add n 1:6!n;0;1|subtract n 2:6!n;1;2|set n 3:6!n;2;3
roll n 6:6!n;3;6|popup map:7!map|popup map fade=2:7!map;2|win:8!0|lose ending=2:8!1;2|penalty:9!0|penalty 3:9!3|tutorial:10!
mission find:11!0;find|mission done:11!1;|banner cold:12!0;cold|hint sense cold:12!1;cold|hint clue cold:12!3;cold|give oil:13!oil;0
take oil:13!oil;1|sound ping:14!ping|sound ping times=2:14!ping;2|flash success:101!1|flash empty:101!3|bubble 0 240 cold:112!0;240;cold'
column() { tr '|' '\n' <<<"$2" | cut -d: -f"$1"; }
when="when $(column 1 "$conditions" | paste -sd,)"
put content/rules/a.txt "[A01A000]\n$when\n$(column 1 "$cues" | sed 's/^/  /')\nwhen always\n  win, lose"
"$packer" out

mapfile -t lines < <(echo "0#$when"; column 2 "$conditions" | sed 's/^/2#0!/'; column 2 "$cues" | sed 's/^/1#0!/'
    printf '%s\n' '0#when always' '1#0!8!0' '1#0!8!1')
cmp out/storage/assets/data/A01A000.ied <(count ${#lines[@]}; for line in "${lines[@]}"; do count ${#line}; printf %s "$line"; done)

put content/tables/script/a01a001.txt "$script\nlost | | | | nowhere | | | Hm\nwho | | | | | | | Q#A#a | Q#A#b"
put content/rules/b.txt 'when start\n[A01A000]\nsay hello\nwhen tap lanturn, chose late, weak pointer, m is 1
  say hello!, go, go quay speed=2, fly away\n  music ping, movie ../dawn, set k 1.5, add j 1,\n[A01A001]\nwhen in quay\n  penalty\n[B01B000]\nwhen start'
"$packer" --check 2>mistakes && false
sort mistakes | diff - <(sort <<'END'
content/rules/b.txt:1: error: name the chapter above its rules, like [A01A000]
content/rules/b.txt:3: error: a rule begins with "when", and its cues are indented
content/rules/b.txt:4: error: A01A000 has no bone lanturn in any of its scenes; is it lantern?
content/rules/b.txt:4: error: A01A000 has no choice with the answer late
content/rules/b.txt:4: error: A01A000 has no row P in the table Chapter_Stat
content/rules/b.txt:4: error: no rule sets the variable m
content/rules/b.txt:5: error: a rule cannot hold #, ! or ;
content/rules/b.txt:5: error: "go" is no cue; write go SCENE, or go SCENE fade=SECONDS
content/rules/b.txt:5: error: "go quay speed=2" is no cue; write go SCENE, or go SCENE fade=SECONDS
content/rules/b.txt:5: error: "fly away" is no cue
content/rules/b.txt:6: error: A01A000 finds no sound ping in [music]
content/rules/b.txt:6: error: A01A000 has no film ../dawn
content/rules/b.txt:6: error: 1.5 is not a whole number
content/rules/b.txt:6: error: no rule asks for the variable k
content/rules/b.txt:6: error: no rule asks for the variable j
content/rules/b.txt:6: error: there is a comma too many
content/tables/script/a01a001.txt: lost: error: A01A001 has no line nowhere in its dialogue
content/tables/script/a01a001.txt: who: error: has other answers in en
content/rules/b.txt:8: error: A01A001 has no scene quay in the table Scene
content/rules/b.txt:9: error: A01A001 has no row H in the table Chapter_Stat
content/rules/b.txt:11: error: there is no B01B000 in the table Chapter
END
)
