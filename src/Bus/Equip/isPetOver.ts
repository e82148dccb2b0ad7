import type { Id } from '#src/proto';

/** Asks whether a time-limited item has expired. If the server gives no information, it counts as not expired. */
export async function isPetOver(id: Id): Promise<boolean> {
  const state = await m.equip_m.model.getEquipsPetProto(id);
  return state?.is_activity === 1 && state.time === 0;
}
