#!/usr/bin/env bash
# run.sh PACKER: packs a tiny project, changes it, breaks it, and looks at what comes out each time.
source "$(dirname "$0")/common.sh"
version_of() { grep -A1 "\"$1\"" out/server/files.json | grep -oP 'fileVer": \K\d+'; }

put content/places.txt 'ui ui/ui.atf\nloose loose/\neffects audio/\nstudio'
put content/templates/box.svg '<template fill="ink"><rect width="{w - 2 * (1 + 1)}" height="{h}" fill="{fill}"/></template>'
put content/templates/flag.svg '<template fill="red" _fill="" colour="{_fill|fill}"><rect if="{w}=4 8" width="8" height="8" fill="{colour}"/></template>'
put content/templates/mast.svg '<template _fill="blue"><g><flag fill="ink"/></g></template>'
put content/pictures/a.txt '[ui]\nbox_{09..10} box 20x10\n[loose]\nsign_{lang} box 8x8 fill.ko=red\nflag flag 8x8 fill=blue\nmast mast 8x8\nbare flag 8x8'
put content/sounds/a.txt '[effects]\nping room=0.1\n  bell A4+E5 . C4>C5'
put content/texts/a.txt 'Menu 1\n  ko ye\n  en yes\n  ja hai'
put content/tables/guideData/Item.txt 'code | Rate=50 | Name.ko | Name.en | Name.ja\n* | | a|b | lamp\nkey | 7\n  Name.ko " k"'
put content/skeletons/scene/A01A00/quay/pictures.txt 'post box 8x8'
put content/skeletons/scene/A01A00/quay/skeleton.json '{"armatures": []}'
"$packer" out

# Row numbers, presets, bars and blanks inside cells; a missing translation is the English text, or else the Korean.
[[ $(texts_in guideData) == ',Item,No,code,Rate,Name,0,0,50,a|b,1,key,7, k' ]]
[[ $(texts_in scriptData_ja) == *',MenuScript,No,code,Script,0,1,1,hai,'*',Item,No,code,Name,0,0,lamp,1,key, k' ]]

# The names on the server are not those in storage.
[[ out/server/ui/_pc_ui.atf -ef out/storage/assets/ui/ui.atf ]]
[[ out/server/scene/A01A00/quay.skel -ef out/storage/assets/scene/quay.skel ]]
# Four columns of the box are empty. One stays, so that its edge is as soft as before.
grep -q 'name="box_09" frameHeight="10" frameWidth="20" frameX="0" frameY="0" height="10" width="17" x="2" y="2"' out/server/ui/ui.xml
cmp out/server/loose/sign_{en,ja}.png
cmp -s out/server/loose/sign_{en,ko}.png && false

# A template within a template takes what begins with _ from it, and that before its own.
cmp out/server/loose/{flag,mast}.png
cmp -s out/server/loose/{flag,bare}.png && false

# Made anew, every byte is the same.
rm -r build
"$packer" again
diff -r -x files.json out again

# A version rises with every change, also with one that is taken back, and with nothing else. What is gone is no longer offered.
first=$(version_of audio/ping.ogg) unchanged=$(version_of ui/ui.atf)
sed -i s/A4/B4/ content/sounds/a.txt && "$packer" out
second=$(version_of audio/ping.ogg)
sed -i s/B4/A4/ content/sounds/a.txt && sed -i /sign/d content/pictures/a.txt && "$packer" out
((first < second && second < $(version_of audio/ping.ogg) && unchanged == $(version_of ui/ui.atf)))
[[ ! -e out/storage/assets/loose/sign_en.png ]]

# One run tells of every mistake, each with its place.
put content/texts/b.txt '# again\nMenu 1\n  ko ye\n  en no\n  ja hai\nMenu 2\n  en only'
put content/tables/guideData/Wide.txt 'code\na | b'
put content/tables/guideData/Late.txt 'code\na\nb\n0\n5\nc\nd'
put content/pictures/b.txt '[ui]\nbox_10 box 4x4\nx box 4x4 fil=red\nhuge box 2048x8'
put content/sounds/b.txt '[effects]\nbad\n  bell H4'
put src/game/page.cpp 'image("box_09"); MenuText Yes{1},\nNo{3}; Point at{4}, to{5}; "ping"; // "Sound_8"\nimage("absent"); ErrorText{1}(name); image("box_" + n); "Sound_9";\nmenuText(1);'
"$packer" --check 2>mistakes && false
sort mistakes | diff - <(sort <<'END'
content/texts/b.txt:2: error: Menu 1 has other words at content/texts/a.txt:1
content/texts/b.txt:6: error: Menu 2 needs one line each for ko, en and ja
content/tables/guideData/Wide.txt:2: error: 2 cells for 1 columns
content/tables/guideData/Late.txt:4: error: Late already has 0 at content/tables/guideData/Late.txt:2
content/tables/guideData/Late.txt:7: error: Late already has 5 at content/tables/guideData/Late.txt:5
content/pictures/b.txt:2: error: box_10 is already drawn at content/pictures/a.txt:2
content/pictures/b.txt:3: error: the template box has no parameter fil
content/pictures/b.txt:4: error: the pictures of [ui] do not fit on a page of 2048 x 2048
content/sounds/b.txt:2: error: "H4" is not a note
src/game/page.cpp:2: error: the content lacks Menu 3
src/game/page.cpp:3: error: the content lacks picture absent
src/game/page.cpp:3: error: the content lacks Error 1
src/game/page.cpp:3: error: the content lacks sound Sound_9
src/game/page.cpp:4: error: a text or sound gets a name at the top of its file
END
)
