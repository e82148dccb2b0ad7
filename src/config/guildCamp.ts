// Guild camp rules shared by client and server.

export const GUILD_CAMP_MAP = 411001;
/** Row of `cfg_monster`: the NPC who serves the meal. */
export const FEAST_NPC = 44103;
/** Number of correct answers that a player needs to take part in the roll. */
export const ANSWERS_TO_ROLL = 3;

/** Rows of `cfg_general`. */
const [CHEER_PRICE, CHEER_BONUS] = [80, 81];

/** Returns the price of a cheer in diamonds, and its bonus and the cap of all cheers in ten-thousandths. */
export function campCheer(general: { row(id: number): Tables['cfg_general'] | undefined } | undefined) {
  const firstOf = (id: number): number[] => [general?.row(id)?.value2?.[0] ?? []].flat().map(Number);
  const [, price = 0] = firstOf(CHEER_PRICE);
  const [bonus = 0, cap = 0] = firstOf(CHEER_BONUS);
  return { price, bonus, cap };
}
