/*
 * Builds an energy stone's tip on the shared panel: header, the stone's own and strengthened
 * attributes, the tiers of its set, description, yield when broken down, and sources. Each section
 * queues its rows as it goes, so the order of the calls matters, and `buildView` lays them out
 * last. Optional sections are skipped when their config data is absent.
 */
import { energy_type, setTiers } from '#src/config/energyStones';
import { LanguageId } from '#src/config/LanguageId';
import { QualityColor, rareFrameSrc } from '#src/config/quality';
import type { Pair } from '#src/config/rows/Row';
import { queueAccess } from './access';
import type { DetailsView } from './DetailsView';

const REACHED = '#62E643';
const X = 17;
/** Aligns a tier's further attributes below the first one, which follows the required count. */
const INDENT = '&nbsp;'.repeat(17);

interface EnergyOptions {
  readonly strengthenLevel?: number;
  /** How many stones of the set the hero wears. */
  readonly ownedCount?: number;
  readonly followUp?: (() => void) | null;
}

const inColor = (color: string, words: string): string => `[color='${color}']${words}[-]`;

export async function energyDetails(
  panel: DetailsView,
  item: Tables['cfg_item'],
  { strengthenLevel, ownedCount = 0, followUp }: EnergyOptions,
): Promise<DetailsView | undefined> {
  const { cfg_energystone, cfg_energystoneConbination, cfg_energystoneStrengthen } = m.st.table;
  const stone = cfg_energystone.row(item.id);
  // Checked before anything is queued, so an item without a stone row leaves the panel as it was.
  if (!stone) return undefined;
  panel.compsQueue(
    panel.comp_Head({
      frame: rareFrameSrc[item.rare] ?? '',
      frameSize: [110, 110],
      icon: item.src,
      name: item.name,
      nameColor: QualityColor[item.rare],
      condition: energy_type[stone.type],
    }),
  );
  const attributes = (caption: string, pairs?: readonly Pair[]): void => {
    if (pairs) panel.clipQueue(panel.comp_TextBox(caption, panel.attributeParse(pairs)), undefined, true);
  };
  const add = (markup: string, line = false, leading?: number): void => {
    panel.clipQueue(panel.comp_RichText(markup, leading), undefined, line).x = X;
  };
  attributes('能石属性', stone.energystone_attribute);
  // Level 0 or none skips this section, as does a level without a config row, because `attributes`
  // ignores missing pairs.
  if (strengthenLevel) {
    attributes('强化属性', cfg_energystoneStrengthen.row(strengthenLevel)?.attribute);
  }
  const set = cfg_energystoneConbination.row(stone.conbination_property);
  if (set) {
    const name = inColor(QualityColor[set.rare] ?? '', set.name);
    const count = inColor(REACHED, `${ownedCount}/${set.energystone_id.length}`);
    panel.clipQueue(panel.comp_TextBox('组合信息'));
    add(`${name} &nbsp; (${count})`);
    for (const [needed, pairs] of setTiers(set)) {
      const lines = panel.attributeParse(pairs).map(({ text }, index) => (index ? INDENT : '') + text);
      // With `ownedCount` 3, a tier that needs 2 is green and one that needs 4 is grey.
      const color = ownedCount >= needed ? REACHED : '#b2adad';
      add(inColor(color, `${needed}个激活:&nbsp;&nbsp;&nbsp;${lines.join('<br/>')}`), false, 8);
    }
  }
  panel.clipQueue(panel.comp_TextBox('能石简介'));
  add(item.des1 || m.st.getLanguage(LanguageId.COM_NODES), true);
  // `resolve_item` is a list of pairs, of which the first is shown: its item id gives the icon and
  // its second number the amount.
  const [shard] = stone.resolve_item ?? [];
  if (shard) {
    const icon = `<img src='${m.st.GetItemData(shard[0])?.src}' width='30' height='30'></img>`;
    panel.clipQueue(panel.comp_TextBox('分解获得'));
    add(`能量石碎片：${icon}${shard[1]}个`, true);
  }
  queueAccess(panel, item, followUp);
  return panel.buildView();
}
