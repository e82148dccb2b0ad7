import { bossBody, speciesIds } from '#content/features/bosses';
import { chapters, stageId } from './mainLine';

const { beetle, vine, hound, brute, machine } = speciesIds;

interface Kind {
  readonly monstername: string;
  readonly profession: number;
  readonly desc: string;
}

const kind = (profession: number, monstername: string, desc: string): Kind => ({ monstername, profession, desc });

interface Land {
  /** The two small monsters, which alternate along the road. */
  readonly normals: readonly [Kind, Kind];
  readonly elite: Kind;
  readonly boss: Kind;
}

/** Monsters by region. */
const lands: Readonly<Record<(typeof chapters)[number]['land'], Land>> = {
  outskirts: {
    normals: [
      kind(beetle, '辐射虫', '吃下核废料长大的甲虫，喜欢成群围攻落单的人。'),
      kind(hound, '变异猎狗', '旧城区的流浪狗，三代以后长出了第二排牙。'),
    ],
    elite: kind(hound, '猎狗头领', '整条街的狗都听它的。'),
    boss: kind(bossBody('swarmQueen'), '辐射虫后', '虫群给它让路，不是因为礼貌。'),
  },
  jungle: {
    normals: [
      kind(vine, '变异藤妖', '辐射丛林里会走路的藤蔓，根须下埋着它所有的猎物。'),
      kind(beetle, '荧光甲虫', '夜里亮成一片，靠近才发现是牙齿。'),
    ],
    elite: kind(brute, '丛林巨猿', '一拳能把装甲车拍成地图。'),
    boss: kind(bossBody('jungleHeart'), '藤妖之母', '丛林的心脏。它醒来的时候，整片树林都会转过身来。'),
  },
  wasteland: {
    normals: [
      kind(hound, '荒原猎狗', '在机甲残骸里筑窝，见到活的就追。'),
      kind(beetle, '啃铁虫', '把整支坦克连啃成了沙子。'),
    ],
    elite: kind(machine, '失控机甲', '驾驶舱早就空了，命令还在执行。'),
    boss: kind(bossBody('rustColossus'), '钢铁巨像', '战争的最后一台机甲，没有人告诉它战争结束了。'),
  },
  factory: {
    normals: [
      kind(machine, '巡逻机甲', '工厂的保安，只认识报废标签。'),
      kind(beetle, '油污甲虫', '喝机油长大，碰到火花就完了。'),
    ],
    elite: kind(brute, '三号实验体', '质检不合格，自己走出了车间。'),
    boss: kind(bossBody('smogMech'), '雾霾之心', '流水线为它而造，它为流水线而战。'),
  },
  sea: {
    normals: [
      kind(vine, '深海藤妖', '从潮水里爬上岸的藤蔓，带着盐和牙齿。'),
      kind(machine, '守卫机甲', '研究所的最后一班岗，站了十一年。'),
    ],
    elite: kind(brute, '零号实验体', '第一支基因药剂的第一个错误。'),
    boss: kind(bossBody('originVine'), '起源之藤', '所有变异的源头，都能在它的根里找到。'),
  },
};

const landsByStage = chapters.flatMap(({ land, stages }) => stages.map(() => lands[land]));

/** Returns the monsters of a stage, by its global index. */
export const landOf = (rank: number): Land => landsByStage[rank]!;

// Each stage has seven monster ids derived from its own: stage 200012 has 5101201 to 5101207.
const first = (rank: number): number => 5_100_000 + (stageId(0, rank) % 100_000) * 100;
export const normalsOf = (rank: number): readonly [number, number] => [first(rank) + 1, first(rank) + 2];
export const eliteOf = (rank: number): number => first(rank) + 3;
export const bossOf = (rank: number): number => first(rank) + 4;
/** The field version of the boss: weaker, and without the large HP bar. */
export const shadeOf = (rank: number): number => first(rank) + 5;
/** The elite that guards the stage. The field's elite is weaker, since a team that is stuck must still win there. */
export const guardOf = (rank: number): number => first(rank) + 6;
/** The small monsters beside the guard. */
export const escortOf = (rank: number): number => first(rank) + 7;
