/*
 * Shows and hides the visual effect of a buff on the fighter's node. addBuffEf keeps the key of a
 * lasting effect in efKey, and removeBuffEf needs it to take the effect away again.
 */
import { AnimComp, EAFCompType, type Entity, NODE } from '#src/ecs/core';
import { type Buff, BuffFunctionType } from '../Buff';
import { fightPort } from '../fightPort';

interface BuffEffect {
  bindNodeName: string;
  nodeName: string;
  /** Undefined if there is no effect to show. */
  url?: string;
}

const ONE_TIME_MS = 2000;

/**
 * Keyed by buff id, so later buffs with the same id reuse the first result.
 */
const buffEfResDataCache = new Map<number, BuffEffect>();

export function getBuffEfResData({ id, effect_id }: Buff): BuffEffect | undefined {
  if (!effect_id) return undefined;
  let effect = buffEfResDataCache.get(id);
  if (!effect) {
    const [bindNodeName = '', name = ''] = effect_id;
    // The id in the node name keeps two buffs with the same effect apart.
    effect = { bindNodeName, nodeName: `${name}${id}`, url: name ? `d3Res/d3Effects/${name}.lh` : undefined };
    buffEfResDataCache.set(id, effect);
  }
  return effect;
}

export function addBuffEf(carrier: Entity, buff: Buff): void {
  const effect = getBuffEfResData(buff);
  const node = carrier[NODE];
  // Without an effect to show, the show_ac animation is skipped as well.
  if (!effect?.url || !node) return;
  if (buff.function_type === BuffFunctionType.oneTime) {
    // Ends after its fixed time and sets no efKey, so removeBuffEf leaves it alone.
    fightPort.playBindEffect(carrier, effect.url, effect.bindNodeName, ONE_TIME_MS);
    return;
  }
  buff.efKey = node.addEfToHelpNode?.(effect.bindNodeName, effect.url, effect.nodeName);
  const anim = carrier[EAFCompType.Animation];
  if (buff.show_ac && anim && !carrier[EAFCompType.Fighter]?.isDead) AnimComp.setAnimType(anim, buff.show_ac, true);
}

export function removeBuffEf(carrier: Entity, buff: Buff): void {
  if (buff.efKey) carrier[NODE]?.removeExtD3?.(buff.efKey);
}
