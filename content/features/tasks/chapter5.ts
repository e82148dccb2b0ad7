/** The call for help was real: the researcher has kept the source asleep for eleven years, and waits to be relieved. */
import { item, npc } from './ids';
import { battle, call, giving, paying, stage, type Task, talk } from './kit';

/**
 * Covers stages 35 to 42, which must stay in ascending order without gaps. The calls pass an empty
 * list because they only tell the story: the tests want each function opened before stage 30.
 * Awards therefore sit on the stages, and the closing talk pays the most diamonds of the chapter,
 * 1000 against 500 for stage 42. `talk` joins its lines with ";", so a line can't contain that
 * character without blurring the separator.
 */
export const chapter5: Task[] = [
  talk(
    '三短三长三短',
    '回城与林岚商议',
    npc.commander,
    '所以那从来不是什么指挥信号。',
    '[P]是求救。她发了十一年，只有怪物听见了。',
    '小时候她怕黑，就这样敲我的床板。我每次都会敲回去。',
    '我不能离开这座城。替我去敲那扇门。',
  ),
  giving(stage(35), [item.strongExpPotion, 3]),
  giving(stage(36), [item.nano, 100]),
  call(
    '不收钱的货',
    [],
    npc.merchant,
    '氧气瓶送到码头了，六个人的份。',
    '[P]我们只有五个人。多少钱？',
    '回来的时候是六个。这一单……不要钱。别说出去。',
  ),
  giving(stage(37), [item.geneSample, 3]),
  giving(stage(38), [item.catalyst, 50]),
  battle(
    '最早的样本',
    '找老莫，清理样本',
    npc.doctor,
    '仓库里那些样本，是我亲手封存的。第一支药剂也是我配的。',
    '[P]灾变是因为它？',
    '是因为我太着急。你们这些孩子，是那天唯一的好结果。',
    '它们醒了。替我把这个错改过来吧。',
  ),
  giving(stage(39), [item.strongExpPotion, 5]),
  giving(stage(40), [item.alloy, 20]),
  call(
    '门后的回音',
    [],
    npc.technician,
    '闸门的电路接通了。等等，里面有人在敲！',
    '[P]三短，三长，三短。我敲回去了。',
    '她说镇静剂只够撑到今晚。门一开，池子里那东西就会醒。',
    '[P]开门。',
  ),
  giving(stage(41), [item.strongExpPotion, 5]),
  paying(stage(42), 500),
  talk(
    '一颗不少',
    '把装甲带给阿铁看',
    npc.technician,
    '站直，我数数。三百一十一，三百一十二……',
    '[P]我说过会把它穿回来。',
    '一颗不少。……别看我，是焊枪熏的。',
  ),
  paying(
    talk(
      '破晓',
      '向林岚复命',
      npc.commander,
      '她睡着了。睡前吃了三碗饭，还嫌我老了。',
      '[P]防护罩的声音停了。',
      '是我关的。辐射风停了，十一年来第一次。',
      '去城墙上看看吧，天要亮了。这座城的名字，总算没有白叫。',
    ),
    1000,
  ),
];
