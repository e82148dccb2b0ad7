/*
 * Works out which model and effect files fighters need, and preloads the effects. Each collector
 * reduces its input, be it entities, configs or monster data, to model urls and skill ids, which
 * `resData` turns into two lists. Lookups may come back empty on the way, because `distinct` drops
 * the gaps at the end.
 */
import { uniq } from 'es-toolkit';
import type { FighterConfig } from '#src/battle/rules/FighterConfig';
import type { MonsterData } from '#src/battle/rules/monsterData';
import { getSkillRessById } from '#src/battle/rules/skillData';
import { EffectSprite } from '#src/d3/models/EffectSprite';
import { EAFCompType, type Entity, FighterComp } from '../core';
import { EntityCreator } from '../EntityCreator';

/** Files to load before fighters appear, without duplicates. */
export interface FighterResData {
  model_ress: string[];
  skill_ress: string[];
}

type Url = string | null | undefined;

/**
 * Keeps the first occurrence of each url in its order: `['a', null, 'b', 'a']` becomes `['a',
 * 'b']`.
 */
const distinct = (urls: readonly Url[]): string[] => uniq(urls.filter((url) => !!url) as string[]);

const resData = (models: readonly Url[], skillIds: readonly number[]): FighterResData => ({
  model_ress: distinct(models),
  skill_ress: distinct(skillIds.flatMap((id) => getSkillRessById(id))),
});

/**
 * A pet id of 0 counts as no summon, just like a missing one.
 */
const summonModel = (petId: number | undefined): Url => (petId ? m.st.GetHeroModelRes(petId) : undefined);

export function getFighterEntityResData(entities: readonly Entity[]): FighterResData {
  // Entities without a fighter component add no skills, but their model is still listed below.
  const states = entities.flatMap((entity) => entity[EAFCompType.Fighter]?.skillState ?? []);
  const active = states.flatMap(({ skillStateItems }) => skillStateItems);
  const passive = states.flatMap(({ skillStateItems_passive }) => skillStateItems_passive);
  const own = entities.map((entity) => entity[EAFCompType.ModelShowComp]?.modelRes);
  const summons = active.map(({ pet_id }) => summonModel(pet_id));
  return resData(
    [...summons, ...own],
    [...active, ...passive].map(({ id }) => id),
  );
}

/**
 * The flag decides for the whole list whether class ids are looked up as monsters or as heroes, so
 * a mixed list has to be split into two calls.
 */
export function getFighterResData(configs: readonly FighterConfig[], areMonsters = false): FighterResData {
  const own = configs.map(({ clasId }) =>
    areMonsters ? m.st.getMonsterModelRes(clasId) : m.st.GetHeroModelRes(clasId),
  );
  const skills = configs.flatMap(({ skill_items, p_skill_items }) => [...skill_items, ...p_skill_items]);
  const ids = skills.map(({ cfg_skill_id }) => cfg_skill_id);
  // A skill id without a table row gives no summon model, yet the id still goes to `resData`.
  const summons = ids.map((id) => summonModel(m.st.getSkillItem(id)?.pet_id));
  return resData([...own, ...summons], ids);
}

export function getMonsterResData(monsters: readonly MonsterData[]): FighterResData {
  const models = monsters.map(({ mid, modelId }) => {
    const model = modelId === undefined ? undefined : m.st.getModelRes(modelId);
    // A monster without a model is only logged. The gap is filtered out later, and its skills are
    // still collected.
    if (!model) console.error(`${mid}没有模型资源`);
    return model;
  });
  const skillIds = monsters.flatMap(({ baseData }) => [
    ...(baseData?.skillIds ?? []),
    ...(baseData?.skill_passive ?? []),
  ]);
  return resData(models, skillIds);
}

/** Returns the models that are not loaded yet. */
export function getUnLoadModelRes(entities: readonly Entity[]): string[] {
  const models = distinct(entities.map((entity) => entity[EAFCompType.ModelShowComp]?.modelRes));
  return models.filter((url) => !m.resMgr.getRes(url));
}

/** Loads the effects of all skills and creates one instance of each in advance. */
export async function preloadSkillResV2(entities: readonly Entity[]): Promise<void> {
  const effects = distinct(FighterComp.getUnLoadSkillRes(entities));
  // Instances are created only once this has resolved, since they are made from the loaded files.
  await EntityCreator.preLoadRes(effects);
  m.yd3Mgr.preCreateD3Sprite(effects, 1, EffectSprite);
}
