/*
 * Connects the fight rules to the scene, the map and the event manager. The rules call this port
 * with entities, and the functions here look up the nodes that display them. An entity without a
 * node has no height and shows no flash.
 */
import { stage, timer } from '#engine';
import { SkillEffectPlayer } from '#src/d3/effects/SkillEffectPlayer';
import { createCaller, createCallerFighterByServer } from '#src/ecs/fighters/summons';
import { nodeOf } from '#src/ecs/LECSNode';
import { MapUtitl } from '#src/map/MapUtitl';
import { BattleEvent } from './battleTypes';
import type { FightPort } from './rules/fightPort';
import { shownSkills } from './shownSkills';

const FLASH_MS = 2000;

/** The client's `FightPort`, which makes fights visible. */
export const shownFights: FightPort = {
  ...shownSkills,
  createCaller,
  createCallerFighterByServer,
  onEnemyDead: (death) => m.gEventMgr.event(BattleEvent.ON_ENEMY_DEAD, death),
  getStageCenter: () => ({ x: stage.width / 2, y: stage.height / 2 }),
  getHeight(entity, point) {
    const scene = nodeOf(entity)?.sp.scene;
    return scene ? MapUtitl.ins.getHeight(m.ecsCtrl.curMapId, scene, point) : undefined;
  },
  // The pair holds two effect files, and an empty or missing one is skipped. The first plays where
  // the named part is now, the second on the node itself one frame later.
  playFlashEf(entity, [first = '', second = ''], nodeName) {
    const node = nodeOf(entity);
    if (!node) return;
    const { x, y, z } = node.getHelperPos(nodeName);
    // Play it at a fixed position, because the model has moved before the effect appears.
    const left = { type: 'muti_ins_ef', url: first, originType: 0, bornPosXyz: { x, y, z }, dur: FLASH_MS } as const;
    if (first) SkillEffectPlayer.playMutiInsEfV2(left, node, []);
    if (second) timer.frameOnce(1, node, () => SkillEffectPlayer.playFlashEf(node, second, nodeName));
  },
};
