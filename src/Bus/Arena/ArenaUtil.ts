import type { DisplayNode, HtmlText, Image } from '#engine';
import type { NodeWith } from '#src/ui/children';
import { childrenOf } from '#src/ui/children';
import { UEConst } from '#src/ui/effects/UEConst';
import { type RichTextStyle, RichTextUtil } from '#src/ui/text/RichTextUtil';
import { Arena_Const } from './arenaTypes';

const { UE_ARENA_TWINKLE, UE_ARENA_LINGNING } = UEConst;
export type Badge = Image & NodeWith<Record<(typeof stars)[number] | typeof LIGHTNING, DisplayNode>>;

const stars = ['starPos1', 'starPos2', 'starPos3'] as const;
const LIGHTNING = 'lightningPos';

/** Star positions of a tier, as fractions of the badge's size. */
const one = [[0.5, 0.16]];
const two = [
  [0.3, 0.2],
  [0.7, 0.2],
];
const three = [...two, [0.5, 0.06]];
const HIGHER = 0.06;
/** Indexed by tier − 1. */
const decorations = [[], one, two, three, one, two, three];
const FIRST_LIGHTNING = 5;

/** Helpers shared by the PvP screens. */
export class ArenaUtil {
  static readonly TAB_ARENA_NAME = Arena_Const.TAB_ARENA_NAME;

  /** Returns the image of a class, or an empty string if it has none. */
  static getHeroConfig(classId: number): string {
    const { table } = m.st;
    const picture = table.cfg_mode.row(table.cfg_hero.row(classId)?.model_id)?.bodyTextureUrl;
    return picture ? `hero_pics/${picture}` : '';
  }

  /** Returns the badge image of a tier. */
  static badgeOf = (tier: number): string => `uiRes/arena/icon_badges_0${8 - tier}.png`;

  static showBadge(badge: Badge, tier: number): void {
    badge.skin = ArenaUtil.badgeOf(tier);
    ArenaUtil.showIconEff(tier, badge);
  }

  /** Puts the tier's stars and lightning on its badge. */
  static showIconEff(tier: number, badge: Badge): void {
    ArenaUtil.hideIconEff(badge);
    const isHigh = tier >= FIRST_LIGHTNING;
    for (const [index, [x = 0, y = 0]] of (decorations[tier - 1] ?? []).entries()) {
      const star = childrenOf(badge)[stars[index]!];
      star.pos(x * badge.width, (isHigh ? y - HIGHER : y) * badge.height);
      star.visible = true;
      m.ueMgr.show(UE_ARENA_TWINKLE, star, { x: 0, y: 0 });
    }
    const lightning = childrenOf(badge)[LIGHTNING];
    if (!isHigh || tier > decorations.length) return;
    lightning.pos(badge.width / 2, badge.height / 2);
    lightning.visible = true;
    m.ueMgr.show(UE_ARENA_LINGNING, lightning, { x: 0, y: 0 });
  }

  /** Removes these effects from all badges under the node. */
  static hideIconEff(node: DisplayNode): void {
    for (const child of node.children) {
      const effect = stars.some((name) => name === child.name)
        ? UE_ARENA_TWINKLE
        : child.name === LIGHTNING && UE_ARENA_LINGNING;
      if (effect) {
        m.ueMgr.hide(effect, child);
        child.visible = false;
      } else {
        ArenaUtil.hideIconEff(child);
      }
    }
  }

  /** Renders BBCode text into the label. */
  static showRich(label: HtmlText, text: string, style?: RichTextStyle): void {
    RichTextUtil.setStyle(label, { width: 440, height: 98, fontSize: 26, ...style });
    label.innerHTML = RichTextUtil.parseBBCode(text);
  }
}
