import { getSkillRessById } from '#src/battle/rules/skillData';
import { FIELD_VIEW_ID } from '#src/config/viewIds';
import { MapUtitl } from '#src/map/MapUtitl';
import { MAIN_CITY_MAP, NEWBIE_MAP } from '#src/map/mapIds';

/** The first map, stage and story to show. A stage or story id of 0 means none. */
export interface FirstMap {
  readonly mapId: number;
  readonly stageId: number;
  readonly storyId: number;
}

const FIRST_STAGE = 200001;
const LAST_STAGE_WITH_STORY = 200009;
const FIRST_STORY = 15;
const STORIES_OF_CREATION = [25, 4];
/** Types in `cfg_monster` that stand on a map from the start. */
const STANDING_TYPES = [4, 8, 3];

const models = (url: string | undefined): readonly string[] => (url ? [url] : []);
const skills = (ids: readonly number[] = []): readonly string[] => ids.flatMap((id) => getSkillRessById(id));

/** Returns the files that stories need: models, effects and the scenes of their maps. */
export const storyFiles = async (...storyIds: readonly number[]): Promise<readonly (readonly string[])[]> =>
  await m.story_m.getResList(storyIds);

/** Returns the files of the stories in which a new player creates a role. What is seen first comes first. */
export async function creationFiles(): Promise<string[]> {
  const [models = [], effects = [], scenes = []] = await storyFiles(...STORIES_OF_CREATION);
  return [...scenes, ...models, ...effects, ...m.manifest.getGroupUrls('createRole')];
}

export async function chooseFirstMap(): Promise<FirstMap> {
  if (m.YMain.isNewPlayer()) {
    // A player who has not unlocked the field starts in the city.
    const fights = m.YMain.get_is_open(FIELD_VIEW_ID);
    const place = fights ? { mapId: NEWBIE_MAP, stageId: FIRST_STAGE } : { mapId: MAIN_CITY_MAP, stageId: 0 };
    return { ...place, storyId: FIRST_STORY };
  }
  await m.battle_m.GetBattleId();
  const stageId = m.battle_m.getCurBattleId();
  if (!stageId) return { mapId: MAIN_CITY_MAP, stageId: 0, storyId: 0 };
  const mapId = m.st.getBattleItem(stageId)?.map_afk ?? 0;
  return { mapId, stageId, storyId: stageId <= LAST_STAGE_WITH_STORY ? FIRST_STORY : 0 };
}

/** Returns the files of a map's scene and of the models standing in it. */
export async function mapFiles(mapId: number): Promise<string[]> {
  if (!mapId) return [];
  await MapUtitl.ins.initMap(mapId);
  const row = m.st.table.cfg_map.row(mapId);
  const standing = STANDING_TYPES.flatMap((type) => MapUtitl.ins.getPointsByType(mapId, type));
  const figures = standing.flatMap(({ id }) => {
    const model = m.st.getMonsterModelRes(id);
    if (!model) ELog.e(`${id}没有模型资源`);
    return models(model);
  });
  const [storyModels = [], storyEffects = []] = row?.story_id ? await storyFiles(...row.story_id) : [];
  return [...models(row?.mapUrl), ...figures, ...storyModels, ...storyEffects];
}

/** Returns the model files of the player's team. In the main city only the leader is needed. */
export async function heroFiles(mapId: number): Promise<string[]> {
  const team = await m.ecsCtrl.getSelfTeamCfg();
  const modelOf = (clasId: number) => models(m.st.GetHeroModelRes(clasId));
  if (mapId === MAIN_CITY_MAP) return team.slice(0, 1).flatMap(({ clasId }) => modelOf(clasId));
  return team.flatMap(({ clasId, skill_items, p_skill_items }) => [
    ...modelOf(clasId),
    ...skills([...skill_items, ...p_skill_items].map(({ cfg_skill_id }) => cfg_skill_id)),
  ]);
}

export function stageMonsterFiles(stageId: number): string[] {
  const stage = m.st.getBattleItem(stageId);
  if (!stage) return [];
  const { afk_monster = [], afk_elitemonster, afk_boss, boss = [] } = stage;
  const groups = [...afk_monster, afk_elitemonster, afk_boss, ...boss];
  return groups.flatMap((group) => (group?.length ? monsterFiles(group[0]) : []));
}

export function monsterFiles(monsterId: number): string[] {
  const monster = m.st.getMonster(monsterId);
  if (!monster) return [];
  const fighter = m.st.table.cfg_hero.row(monster.profession);
  return [
    ...models(m.st.getMonsterModelRes(monsterId)),
    ...skills(fighter?.skill_initi),
    ...skills(fighter?.skill_passive),
  ];
}
