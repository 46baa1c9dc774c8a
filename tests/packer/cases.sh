#!/usr/bin/env bash
# cases.sh PACKER: packs two tiny cases that share the sheets, then makes a writer's mistakes.
source "$(dirname "$0")/common.sh"
says() { printf '  ko %s\\n  en %s\\n  ja %s\\n' "$1" "$1" "$1"; }

put content/places.txt 'tools_* tools/*/*.atf\nstudio'
put content/motions.txt '[idle]\nsway seconds=2 rotation={a*t}\n[click]\npulse scaleX={1+t}'
put $guide/Chapter.txt 'code | Speakers\nA01A000\nA02A000'
put $guide/Script_Character.txt 'code | Called | Side=R\nc1 | corin | L\nc5 | pip\nc6 | wetPip'
put $guide/Keycut_Collection.txt 'code\nK01'
put $guide/Scene.txt 'code | ChapterCode | Chapter | Sub1 | Level | Name.ko | Name.en | Name.ja | Available | Action'
put $guide/Object.txt 'code | Chapter | Sub1 | Action | Mode=0'
put $guide/Mission.txt 'code | Method=1 | Text\nfirst | 0 | 5'
put $guide/Mission_Script.txt 'code\n5\n7'
put content/tables/cases/a.txt '[Mission]\nText | code\n7 | second'
put content/pictures/a.txt '[tools_A02A00]\nkey box 8x8'
quay='quay cost=2 to=pier,hut ko=k en=Quay ja=j\n  ground box 1280x720 0 0 coarse=80\n'
put content/scenes/a.txt "[A01A000]\n$quay  door box 60x60 600 300 cost=1\n  -fog box 90x90 590 290 idle=sway\n  K01 box 60x60 700 300
dawn like=quay to=\n  K01 gone\n  door box 80x80 600 300 cost=1"
put content/dialogue/a.txt "[A01A000]\n= pip wetPip\nhello pip\n$(says 'a *b*|c')+ corin then=ask\n$(says d)ask - late=slow haste=4\n$(says q)? yes\n$(says y)"
"$packer" out

[[ $(texts_in guideData) == *',0,A01A000,c1/c6,1,A02A000,'* ]]
[[ $(texts_in guideData) == *',Mission,No,code,Method,Text,0,first,0,5,1,second,1,7,'* ]]
[[ $(texts_in guideData) == *',0,door,A01,A00,1,0,1,bg_2,A01,A00,0,2,2,K01,K,K,0,0,Scene,'* ]]
[[ $(texts_in guideData) == *',0,quay,A01A000,A01,A00,0,k,pier#hut,2,1,dawn,A01A000,A01,A00,0,k,0,'* ]]
[[ $(texts_in script/script_a01a000_en) == *"hello.2,c6,R"*"a <font color='#F0C67A'>b</font>|c,2,hello.2,c1,ask,c1,L,d,3,ask,t,M,q#y#yes#4#slow" ]]
[[ -e out/server/scene/A01A00/dawn.skel && -e out/storage/assets/tools/A02A00/A02A00.atf ]]
"$packer" --scene dawn dawn.png && [[ -s dawn.png ]]

put content/tables/cases/b.txt '[Mission]\ncode | Text\nsecond | 100000\n[Misson]\ncode'
put content/scenes/b.txt "[A02A000]\n$quay  door box 60x60 600 300 cost=3\n  pin box 20x60 400 300\n  hat box 60x60 50 50
  rug box 60x60 800 300\n  table box 200x200 700 250\n  owl box 60x60 400 500 idle=fly\n  rug box 60x60 900 600\nvoid ko=k en=e ja=j"
put content/dialogue/b.txt "[A02A000]\na maren\n$(says x)b pip then=c\n$(says x)d pip\n$(says 'a|b|c|d')e pip\n$(says 'No. #1')b pip\n$(says x)"
"$packer" --check 2>mistakes && false
sort mistakes | diff - <(sort <<'END'
content/tables/cases/b.txt:3: error: Mission already has second at content/tables/cases/a.txt:3
content/tables/cases/b.txt:3: error: Mission_Script has no row 100000
content/tables/cases/b.txt:5: error: there is no sheet [Misson] in tables/guideData
content/scenes/b.txt:4: error: door costs 1 at content/scenes/a.txt:4; give this one another name
content/scenes/b.txt:5: error: pin is too small for a finger: 60 x 60 at least
content/scenes/b.txt:6: error: the middle of hat lies under the character panel
content/scenes/b.txt:7: error: the middle of rug lies under table
content/scenes/b.txt:9: error: motions.txt has no fly in [idle]
content/scenes/b.txt:10: error: rug is already there at content/scenes/b.txt:7
content/scenes/b.txt:11: error: the scene has no ground
scene/A02A00/quay.skel: error: another chapter has a different scene/quay.skel, and a device keeps both in one folder
content/dialogue/b.txt:2: error: nobody in Script_Character is called maren
content/dialogue/b.txt:6: error: there is no speech c
content/dialogue/b.txt:10: error: there is room for 3 lines: a|b|c|d
content/dialogue/b.txt:14: error: a # would turn these words into a choice
content/dialogue/b.txt:18: error: a02a000 already has b at content/dialogue/b.txt:6
END
)
