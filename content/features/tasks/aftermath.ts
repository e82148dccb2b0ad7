/**
 * Goals for the weeks after the story, up to the highest level. The floors of all climbs count: the simulated player has
 * 74 by the end of the story, and wins about a dozen a day.
 */
import { Deed } from '#src/config/deeds';
import { item, view } from './ids';
import { giving, level, on, type Task, task } from './kit';

const floors = (name: string, count: number): Task =>
  task(name, `累计通过${count}关变种危楼`, on(view.tower, Deed.tower), count);

export const aftermath: Task[] = [
  giving(level('新的早晨', 75), [item.strongExpPotion, 5]),
  giving(floors('登高望远', 200), [item.alloy, 20]),
  giving(level('老兵教新兵', 80), [item.strongExpPotion, 10]),
  giving(floors('听得见海的地方', 300), [item.alloy, 30]),
  giving(level('城墙向外挪一里', 90), [item.strongExpPotion, 20]),
  giving(floors('楼顶的旗', 500), [item.alloy, 50]),
  giving(level('曙光', 100), [item.strongExpPotion, 30]),
];
