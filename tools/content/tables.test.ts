import { readdirSync } from 'node:fs';
import { basename, resolve } from 'node:path';
import { beforeAll, describe, expect, it } from 'vitest';
import { columns } from '#src/config/columns';
import { withLetters } from '#src/config/letters';
import { makeLookups } from '#src/config/lookups/lookups';
import { readTables, type TableSet } from '#src/config/tableSet';

type Name = keyof Tables;

/** What the ids in a row must name: the first numbers of pairs, or the numbers themselves. */
const references: readonly [table: Name, field: string, target: Name][] = [
  ['cfg_achievement', 'award', 'cfg_drop'],
  ['cfg_achievement', 'target', 'cfg_uiview'],
  ['cfg_achievementAwards', 'awards', 'cfg_item'],
  ['cfg_armorEquip', 'id', 'cfg_item'],
  ['cfg_attributedisplay', 'id', 'cfg_attribute'],
  ['cfg_drop', 'show_gene', 'cfg_gene'],
  ['cfg_drop', 'show_item', 'cfg_item'],
  ['cfg_energystone', 'conbination_property', 'cfg_energystoneConbination'],
  ['cfg_energystone', 'id', 'cfg_item'],
  ['cfg_energystone', 'resolve_item', 'cfg_item'],
  ['cfg_first_recharge', 'add_diamond', 'cfg_recharge'],
  ['cfg_first_recharge', 'award', 'cfg_item'],
  ['cfg_first_recharge', 'gene_award', 'cfg_gene'],
  ['cfg_hero', 'attribute', 'cfg_attribute'],
  ['cfg_hero', 'model_id', 'cfg_mode'],
  ['cfg_hero', 'skill_initi', 'cfg_skillV2'],
  ['cfg_hero', 'skill_passive', 'cfg_skillV2'],
  ['cfg_heroCreate', 'create_id', 'cfg_hero'],
  ['cfg_instanceplot', 'boss', 'cfg_monster'],
  ['cfg_instanceplot', 'map_afk', 'cfg_map'],
  ['cfg_item', 'dropid', 'cfg_drop'],
  ['cfg_itemequip', 'base_attribute', 'cfg_attribute'],
  ['cfg_itemequip', 'high_attribute', 'cfg_attribute'],
  ['cfg_itemequip', 'id', 'cfg_item'],
  ['cfg_levelAward', 'awards', 'cfg_item'],
  ['cfg_mission', 'award_item', 'cfg_item'],
  ['cfg_mission', 'next_mis', 'cfg_mission'],
  ['cfg_missionDaily', 'award', 'cfg_item'],
  ['cfg_missionDaily', 'complete1', 'cfg_functionopen'],
  ['cfg_missionDaily', 'mis_id', 'cfg_mission'],
  ['cfg_missionDailyactive', 'active_award', 'cfg_item'],
  ['cfg_monster', 'profession', 'cfg_hero'],
  ['cfg_sound', 'sence_id', 'cfg_map'],
  ['cfg_talentStone', 'id', 'cfg_item'],
  ['cfg_timeLimlitedGift', 'gift_content', 'cfg_item'],
  ['cfg_timeLimlitedGift', 'mid', 'cfg_mainuibutton'],
  ['cfg_uiview', 'btnId', 'cfg_mainuibutton'],
  ['cfg_uiview', 'func_id', 'cfg_functionopen'],
];

let tables: TableSet;

beforeAll(async () => {
  const names = readdirSync('content/tables').map((file) => basename(file, '.ts') as Name);
  const files = names.map(async (name) => {
    const { default: rows }: { default: readonly object[] } = await import(resolve(`content/tables/${name}.ts`));
    return [name, withLetters(columns[name], rows)];
  });
  tables = readTables(Object.fromEntries(await Promise.all(files)));
});

describe('content tables', () => {
  it('name only rows that exist', () => {
    const missing = references.flatMap(([table, field, target]) => {
      const cells = [...tables[table].rows.values()].flatMap((row) => Reflect.get(row, field) ?? []);
      const ids = cells.map((cell: unknown) => String(Array.isArray(cell) ? cell[0] : cell));
      return ids.filter((id) => !tables[target].rows.has(id)).map((id) => `${table}.${field}: ${target} ${id}`);
    });
    expect(missing).toEqual([]);
  });

  it('give every button of the main screen a view', () => {
    const views = [...tables.cfg_uiview.rows.values()];
    const idle = [...tables.cfg_mainuibutton.rows.values()].filter(
      ({ id }) => !views.some(({ btnId }) => btnId === id),
    );
    expect(idle).toEqual([]);
  });

  it('suggest names that the server takes', () => {
    const st = makeLookups(() => tables, { error() {}, currentRank: () => 0 });
    const masked = st.getMaskWord().split(',');
    const names = [...tables.cfg_nameaccount.rows.values()];
    const bad = names.flatMap(({ name_first }) =>
      names
        .map(({ name_last }) => `${name_first}${name_last}`)
        .filter((name) => masked.some((word) => name.includes(word))),
    );
    expect(bad).toEqual([]);
    expect(Array.from({ length: 50 }, st.getName).every((name) => name && name.length <= 5)).toBe(true);
  });
});
