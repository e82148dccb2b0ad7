import type { Id, Pt_HeroEquipScore } from '#src/proto';
import type { BetterEquip } from './BetterEquip';
import type { EquipProxy } from './EquipProxy';

/** Number of heroes that a fetch of all heroes covers. */
const MOST_HEROES = 5;

/** Keeps the heroes' equipment up to date. */
export class HeroEquips {
  constructor(
    private readonly model: EquipProxy,
    private readonly better: BetterEquip,
  ) {}

  /** Resolves with whether the server sent the equipment. */
  readonly fetch = async (hid: Id): Promise<boolean> => {
    const panel = await this.model.getRoleEquipProto(hid);
    if (!panel) return false;
    m.role_m.setRoleData(hid, panel);
    this.better.updateEquipRedDot();
    return true;
  };

  /** From now on the red dots follow bag and level changes. */
  readonly getAllEquipData = (): void => {
    for (const hid of firstHeroes()) void this.fetch(hid);
    this.better.role_betterEq.clear();
    this.better.updateRelateRedDot();
    // Adding the same listener again has no effect.
    m.bag_m.item_num_change?.add(this.better.onBagChange, this.better);
    m.role_m.onRoleAdd.add(this.better.updateEquipRedDot, this.better);
    m.role_m.onRoleUpGrade.add(this.better.updateEquipRedDot, this.better);
  };

  /** Fetches what all heroes wear. The red dots are not updated. */
  readonly getUpdatedNewEquipData = async (): Promise<void> => {
    const fetch = async (hid: Id): Promise<void> => {
      const panel = await this.model.getRoleEquipProto2(hid);
      if (panel) m.role_m.setRoleData(hid, panel);
    };
    await Promise.all(firstHeroes().map(fetch));
  };

  readonly RolesScore = async (): Promise<readonly Pt_HeroEquipScore[]> =>
    (await this.model.getRolesScoreProto())?.hero_equip_score ?? [];

  readonly isWearByPart = (hid: Id, part: number): boolean => wornBy(hid).some(({ pos }) => pos === part);
  readonly isWearByUid = (hid: Id, uid: Id): boolean => wornBy(hid).some(({ id }) => id === uid);
}

const firstHeroes = (): readonly Id[] => m.role_m.getAllHeroids().slice(0, MOST_HEROES);
const wornBy = (hid: Id) => m.role_m.getRoleEquipById(hid) ?? [];
