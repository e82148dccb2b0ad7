/*
 * Tests how summons and monsters are created and which files fighters need, using small made-up
 * tables. Before each test a fresh controller gets one hero, `master`, who owns a summoning skill
 * and a skill that is passed on to summons. The tests then create further fighters from `master`
 * or from report data and check their values, places and order.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { warHeroAtt2FighterCfg } from '#src/battle/fighterConfigs';
import { getMonsterData } from '#src/battle/rules/monsterData';
import { getSkillItem } from '#src/battle/rules/skillData';
import type { Pt_c, Pt_ch } from '#src/proto';
import { EAFCompType, type Entity, FighterUIType, HUD_TYPE } from '../core';
import { ECSCtrl } from '../ECSCtrl';
import { openCtrl, placeOf, warHero } from '../testCtrl';
import { useTables } from '../testTables';

/**
 * Id of the skill that summons hero row 900. The summon's own skill is 81, and 82 is marked with
 * `pet_skill`.
 */
const SUMMONING = 80;
let ctrl: ECSCtrl;
let master: Entity;

beforeEach(async () => {
  ({ ctrl } = await openCtrl());
  useTables({
    cfg_attribute: [
      { id: 11003, att_name: 'hp', inherit: 1 },
      { id: 11005, att_name: 'base_power', initial: 100 },
      { id: 11011, att_name: 'attack', inherit: 1 },
      { id: 11023, att_name: 'move_speed', initial: 4 },
    ],
    cfg_hero: [
      { id: 1, type: 2, name: '召唤师', model_id: 1, radius: 0.5 },
      { id: 900, type: 9, name: '石像', model_id: 9, radius: 1, skill_initi: [81], attribute: [[11023, 6]] },
    ],
    cfg_mode: [
      { id: 1, url: 'summoner.lh' },
      { id: 9, url: 'golem.lh' },
    ],
    cfg_skillV2: [
      { id: SUMMONING, pet_id: 900, pet_att: 5000, pet_duration: 8, kill_eff: 'boom' },
      { id: 81, kill_eff: 'boom' },
      { id: 82, pet_skill: 1 },
    ],
    cfg_monster: [{ id: 5, monstername: '藤妖', monstertype: 3, profession: 900, lv: 1 }],
    cfg_monsterexp: [{ id: 1, lv: 1, attribute: [[11023, 1]] }],
  });
  // The attack of 300 is the base for the summon's share checked in the first test.
  const [config] = warHeroAtt2FighterCfg([warHero(11, 1, { 11011: 300 })]);
  const skill_items = [SUMMONING, 82].map((cfg_skill_id) => ({ cfg_skill_id }));
  master = ctrl.createHeroFighter(1, { ...config!, skill_items }, ctrl.world, FighterUIType.NORMAL)!;
});

const skillsOf = (entity: Entity) => entity[EAFCompType.Fighter]!.skillState.skillStateItems.map(({ id }) => id);

// With `pet_att` 5000 the summon gets half of an inherited attribute, so attack 300 becomes 150.
// Power has no `inherit` and stays at its initial 100, while the speed of 6 comes from the
// summon's own row instead of the initial 4.
test('a summon gets a share of the master’s attributes, its own skills and the master’s summon skills', () => {
  // The last point of the front row is the one used, so the summon is expected at 3, 4.
  ctrl.world.positionMap = {
    1: {
      front: [
        { x: 0, y: 0 },
        { x: 3, y: 4 },
      ],
    },
  };
  const summon = ctrl.createCaller(master, ctrl.world, getSkillItem(SUMMONING)!)!;
  const fighter = summon[EAFCompType.Fighter]!;
  expect(fighter.baseData).toMatchObject({ hp: 500, now_hp: 500, attack: 150, power: 100, move_speed: 6 });
  expect([skillsOf(summon), placeOf(summon), fighter.masterEntityId]).toEqual([[81, 82], [3, 4], master.id]);
  expect(ctrl.getSelfTeam()).toEqual([master, summon]);
  // Makes 80 calls, one for each 100 ms of the 8 seconds in `pet_duration`, after which the summon
  // must be dead.
  for (let time = 0; time < 8000; time += 100) fighter.updateLiveTime(ctrl.getSelfTeam());
  expect(fighter.isDead).toBe(true);
});

test('monsters and summons that join in a report are appended to its fighters', () => {
  const fighters = [master];
  ctrl.createMonsterFighterByServer([{ ix: 1, iy: 2, cc: { mid: 5 } }] as Pt_ch[], fighters);
  const pet = { wid: 70, camp_type: 1, pet_id: 900, px: 5, py: 6, fightPower: 0, duration_time: 900, att_list: [] };
  const command = (s: number, k: number) =>
    ({ s, k, pet: { ...pet, pet_skill: [], pet_pskill: [] } }) as Partial<Pt_c> as Pt_c;
  // Only this command adds a fighter. Of the next two, the first names a ninth fighter that does
  // not exist and the second a skill without a table row, so the list ends with three entries.
  ctrl.createCallerFighterByServer(command(1, SUMMONING), fighters, ctrl.world);
  ctrl.createCallerFighterByServer(command(9, SUMMONING), fighters, ctrl.world);
  ctrl.createCallerFighterByServer(command(1, 404), fighters, ctrl.world);
  expect(fighters.map(placeOf)).toEqual([
    [0, 0],
    [1, 2],
    [5, 6],
  ]);
  const [, monster, summon] = fighters;
  // Monster row 5 has type 3, which selects the boss HUD.
  expect(monster).toMatchObject({ lock: true, [EAFCompType.RoleHUDComp]: { hudType: HUD_TYPE.BossFightHud } });
  expect(summon![EAFCompType.Fighter]!.campType).toBe(1);
});

test('the resource list of the fighters contains each file once', () => {
  const files = {
    model_ress: ['d3Res/d3Models/golem.lh', 'd3Res/d3Models/summoner.lh'],
    skill_ress: ['d3Res/d3Effects/boom.lh'],
  };
  // Passing the same entity twice must not repeat a file. The golem comes first because summon
  // models precede the entities' own.
  expect(ECSCtrl.getFighterEntityResData([master, master])).toEqual(files);
  const configs = warHeroAtt2FighterCfg([warHero(11, 1), warHero(12, 1)]);
  const [own] = configs;
  own!.skill_items = [{ cfg_skill_id: SUMMONING }, { cfg_skill_id: 81 }];
  // From configs the heroes' own models come first, hence the reversed order.
  expect(ECSCtrl.getFighterResData(configs)).toEqual({ ...files, model_ress: files.model_ress.toReversed() });

  const complain = vi.spyOn(console, 'error').mockImplementation(() => {});
  const monster = getMonsterData(5)!;
  // The copy without a model id adds no url and only causes the logged error.
  expect(ECSCtrl.getMonsterResData([monster, { ...monster, modelId: undefined }]).model_ress).toHaveLength(1);
  expect(complain).toHaveBeenCalledWith('5没有模型资源');
});
