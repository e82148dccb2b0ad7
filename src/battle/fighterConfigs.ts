import { EquipPart } from '#src/config/itemKinds';
import type { Id, Pt_WarHeroAtt } from '#src/proto';
import { attList2AttObj } from './rules/attributes';
import type { FighterConfig } from './rules/FighterConfig';

/** Details of a side's heroes, taken from a report or a ranking. */
export interface SideInfo {
  playerInfo: { hid?: Id; titleId?: number };
  campType: number;
  heroMap: ReadonlyMap<Id, SideHero>;
}

export interface SideHero {
  name?: string;
  lvl?: number;
  geneUnlockLv?: number;
  wingId?: Id;
  petId?: Id;
  fashionId?: number;
  fashionColor?: number;
  rank?: number;
  footId?: number;
}

/** Builds the configs of the player's team. The server lists the leader last; here it comes first. */
export function warHeroAtt2FighterCfg(heroes: readonly Pt_WarHeroAtt[]): FighterConfig[] {
  const { role_m, fashion_m, gene_m, epithet, YMain } = m;
  const title = titlePathOf(epithet.wear?.displayid);
  return [...heroes].reverse().map((hero, i) => {
    const { hid } = hero.heroatt;
    const own = role_m.getRoleById(hid);
    const fashion = fashion_m.getFashion(hid);
    return {
      ...common(hero, i, title),
      // A friend's hero may be in the team. Reports carry no names, so it is named after its class.
      heroName: own?.h_name ?? m.st.GetHeroData(hero.heroatt.hero_id)?.name ?? `${i}`,
      // An assistant fights at the level of the hero that it replaces.
      lvl: hero.hero_lvl,
      campType: hero.camp_type,
      fightPower: Number(hero.fightPower),
      geneUnlockId: gene_m.getGeneInjectionEffectID(hid),
      wingId: textOf(role_m.getEquipingIdByPos(hid, EquipPart.Mecha)),
      petId: role_m.getEquipingIdByPos(hid, EquipPart.Pet),
      uid: YMain.plyId,
      fashionId: fashion?.fid ?? 0,
      fashionColor: fashion?.use_dye ?? 0,
      rank: hero.rank_grade,
      footId: fashion_m.getFootPrint(hid)?.tid ?? 0,
    };
  });
}

/** Builds the configs of another side, or of the player's side from a report. */
export function getFighterCfgs(heroes: readonly Pt_WarHeroAtt[], side?: SideInfo | null): FighterConfig[] {
  const title = titlePathOf(side?.playerInfo.titleId);
  return [...heroes].reverse().map((hero, i) => {
    const { hid, hero_id } = hero.heroatt;
    const info: SideHero = side?.heroMap.get(hid) ?? {};
    return {
      ...common(hero, i, title),
      heroName: info.name ?? `${i}`,
      lvl: hero.hero_lvl ?? info.lvl ?? 0,
      campType: side?.campType ?? hero.camp_type,
      fightPower: 0,
      geneUnlockId: info.geneUnlockLv && m.gene_m.getGeneUnlockID(hero_id, info.geneUnlockLv),
      wingId: textOf(info.wingId),
      petId: info.petId,
      fashionId: info.fashionId,
      fashionColor: info.fashionColor,
      rank: info.rank ?? 0,
      footId: info.footId,
    };
  });
}

/** Maps undefined to an empty string, which makes an update remove the wing. */
const textOf = (id: Id | undefined): string => (id === undefined ? '' : `${id}`);

function common({ heroatt, skill_items, p_skill_items }: Pt_WarHeroAtt, place: number, leaderTitle: string) {
  const attObj = attList2AttObj(heroatt.att_list);
  const isLeader = place === 0;
  return {
    isLeader,
    heroId: heroatt.hid,
    title: isLeader ? leaderTitle : '',
    clasId: heroatt.hero_id,
    attObj,
    skill_items,
    p_skill_items,
    move_speed: attObj.move_speed,
  };
}

export function titlePathOf(titleId: number | undefined): string {
  return m.st.table.cfg_title.row(titleId)?.title_path ?? '';
}
