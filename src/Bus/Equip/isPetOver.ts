import type { Id } from '#src/proto';

/** Asks whether a time-limited item has expired. If the server gives no information, it counts as not expired. */
export const isPetOver = (id: Id): Promise<boolean> =>
  new Promise((resolve) => {
    m.equip_m.model.getEquipsPetProto(
      id,
      ({ is_activity, time }) => resolve(is_activity === 1 && time === 0),
      () => resolve(false),
    );
  });
