/**
 * Goals for the weeks after the story, up to two months. The floors of all climbs count, and set the pace: the simulated
 * player has 74 by the end of the story, 500 when it reaches the highest level, and wins about 30 a day. The other modes
 * ask for no more than a few days of play from somebody who has never cared for them.
 */
import { Deed } from '#src/config/deeds';
import { item, view } from './ids';
import { giving, level, on, paying, type Task, task } from './kit';

const floors = (name: string, count: number): Task =>
  task(name, `累计通过${count}关变种危楼`, on(view.tower, Deed.tower), count);

export const aftermath: Task[] = [
  giving(floors('楼梯间的回声', 100), [item.alloy, 10]),
  giving(level('晒得到太阳的训练场', 70), [item.strongExpPotion, 5]),
  giving(floors('窗台上的花盆', 150), [item.alloy, 15]),
  giving(level('新的早晨', 75), [item.strongExpPotion, 5]),
  giving(floors('登高望远', 200), [item.alloy, 20]),
  giving(level('老兵教新兵', 80), [item.strongExpPotion, 10]),
  giving(floors('听得见海的地方', 300), [item.alloy, 30]),
  giving(level('城墙向外挪一里', 90), [item.strongExpPotion, 20]),
  giving(floors('楼顶的旗', 500), [item.alloy, 50]),
  // Experience is of no more use here.
  paying(level('曙光', 100), 500),
  paying(floors('江对岸的灯', 600), 200),
  giving(task('荒原归来', '累计参与击败15次世界首领', on(view.worldBoss, Deed.worldBoss), 15), [item.geneSample, 3]),
  paying(floors('风吹不灭的炉子', 750), 200),
  giving(task('擂台常客', '累计进行40场竞技场对决', on(view.arena, Deed.arena), 40), [item.geneSample, 3]),
  paying(floors('写给后来人的路牌', 900), 250),
  giving(task('沿路种树', '累计通过30关废土探索', on(view.exploration, Deed.explore), 30), [item.geneSample, 4]),
  paying(floors('第一班渡船', 1050), 250),
  giving(task('林间的路', '累计参与击败12次丛林首领', on(view.jungle, Deed.jungle), 12), [item.geneSample, 4]),
  paying(floors('屋顶菜园', 1200), 300),
  giving(task('值班表', '累计领取300次日常任务奖励', on(view.dailyTasks, Deed.dailyTask), 300), [item.geneSample, 5]),
  paying(floors('城里的钟又响了', 1400), 500),
];
