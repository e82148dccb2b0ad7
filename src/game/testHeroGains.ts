import { isEqual, uniqWith } from 'es-toolkit';
import { stage } from '#engine';
import { attributesOf, derived } from '#server/features/heroes/attributes';
import { heroesOf } from '#server/features/heroes/Hero';
import type { Player } from '#server/game/Player';
import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { textsOf } from './testClient';

/** These follow from other attributes. */
const totals: ReadonlySet<number> = new Set([
  ...derived.map(([total]) => total),
  RoleAttrMap.now_hp,
  RoleAttrMap.now_power,
]);
const ONLY_NUMBERS = /^(随机|[\s:：+\d.%~()])*$/;
/** Announces what will be reached at the highest level. */
const FAR_AWAY = /^满级属性/;
/** Pages may round to whole points. */
const ROUNDING = 0.5;
/** Announces the total gain of five heroes. */
const TEAM_OF_FIVE = '五人全队';
/** Percentages, also of other pages, may add to an announced gain. */
const MOST_MORE = 1.5;

const numbersIn = (text: string): number[] => (text.match(/\d+(\.\d+)?/g) ?? []).map(Number);

/** Returns the texts with the numbers that follow an attribute's name. */
function valuesAfter(name: string, texts: readonly string[]): string[] {
  return texts.flatMap((text, index) => {
    const [, rest] = text.split(name);
    if (rest === undefined || !ONLY_NUMBERS.test(rest)) return [];
    const following = texts.slice(index + 1);
    const end = following.findIndex((other) => !ONLY_NUMBERS.test(other));
    return [rest, ...following.slice(0, end < 0 ? undefined : end)];
  });
}

/** Returns what a page announces for an attribute, if it isn't `gain`. */
function contradictionTo(gain: number, name: string, texts: readonly string[]): string | undefined {
  const values = valuesAfter(name, texts);
  const isFine = (least: number, most: number): boolean => gain > least - ROUNDING && gain < most + ROUNDING;
  const numbers = values.flatMap(numbersIn);
  const all = [...numbers, ...texts.filter((text) => ONLY_NUMBERS.test(text)).flatMap(numbersIn)];
  const isAnnounced =
    // As a gain, such as "+12",
    numbers.some((number) => number > 0 && isFine(number, number * MOST_MORE)) ||
    // as a range for chance, such as "1~9",
    values.some((text) => text.includes('~') && isFine(Math.min(...numbersIn(text)), Math.max(...numbersIn(text)))) ||
    // or as the values before and after, which may stand in a column of its own.
    numbers.some((before) =>
      all.some((after) => after > before && isFine(after - before, (after - before) * MOST_MORE)),
    );
  return isAnnounced || numbers.every((number) => number === 0) ? undefined : values.join(' ');
}

/**
 * Watches the heroes' attributes from now on. The returned function lists the changes of which the screen has announced
 * something else. A page that announces nothing for an attribute is not wrong.
 */
export function watchHeroes(player: Player): () => string[] {
  const look = () => heroesOf(player).map((hero) => attributesOf(player, hero));
  const before = look();
  const texts = textsOf(stage);
  return () => {
    const changes = look().flatMap((values, index) =>
      Array.from(values, ([id, value]) => [id, value - (before[index]?.get(id) ?? 0)] as const),
    );
    return uniqWith(changes, isEqual).flatMap(([id, change]) => {
      const { display_name = '', display_rule } = m.st.getAttrDataById(id) ?? {};
      if (!change || totals.has(id) || !display_name || texts.some((text) => FAR_AWAY.test(text))) return [];
      const gain = FormatUtil.returnValOfType(change, display_rule) ?? '';
      const heroes = texts.includes(TEAM_OF_FIVE + display_name) ? 5 : 1;
      const announced = contradictionTo(heroes * Number.parseFloat(gain), display_name, texts);
      return announced ? [`${display_name} ${gain}, but announces ${announced}`] : [];
    });
  };
}
