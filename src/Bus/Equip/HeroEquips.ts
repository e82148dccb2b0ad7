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

  readonly fetch = (hid: Id, done?: () => void): void =>
    this.model.getRoleEquipProto(hid, (reply) => {
      m.role_m.setRoleData(hid, reply);
      this.better.updateEquipRedDot();
      done?.();
    });

  /** `done` is called for each hero. From then on the red dots follow bag and level changes. */
  readonly getAllEquipData = (done?: () => void): void => {
    for (const hid of firstHeroes()) this.fetch(hid, done);
    this.better.role_betterEq.clear();
    this.better.updateRelateRedDot();
    // Adding the same listener again has no effect.
    m.bag_m.item_num_change?.add(this.better.onBagChange, this.better);
    m.role_m.onRoleAdd.add(this.better.updateEquipRedDot, this.better);
    m.role_m.onRoleUpGrade.add(this.better.updateEquipRedDot, this.better);
  };

  /** `done` is called for each hero. The red dots are not updated. */
  readonly getUpdatedNewEquipData = (done?: () => void): void => {
    for (const hid of firstHeroes()) {
      this.model.getRoleEquipProto2(hid, (reply) => {
        m.role_m.setRoleData(hid, reply);
        done?.();
      });
    }
  };

  readonly RolesScore = (): Promise<readonly Pt_HeroEquipScore[]> =>
    new Promise((resolve) => this.model.getRolesScoreProto(({ hero_equip_score }) => resolve(hero_equip_score)));

  readonly isWearByPart = (hid: Id, part: number): boolean => wornBy(hid).some(({ pos }) => pos === part);
  readonly isWearByUid = (hid: Id, uid: Id): boolean => wornBy(hid).some(({ id }) => id === uid);
}

const firstHeroes = (): readonly Id[] => m.role_m.getAllHeroids().slice(0, MOST_HEROES);
const wornBy = (hid: Id) => m.role_m.getRoleEquipById(hid) ?? [];
