import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { GmOrder } from '#src/config/gmLine';

type Command = (player: Player, order: GmOrder) => void;

const commands = new Map<string, Command>();

/** Adds a GM command. The panel lists it once `cfg_gms` has a row for it. */
export const addCommand = (name: string, command: Command): void => void commands.set(name, command);

/** Runs a command without checking the player's right to it. */
export function runCommand(player: Player, order: GmOrder): void {
  const command = commands.get(order.mg_name) ?? refuse(Code.badCommand);
  command(player, order);
}

/** Returns a parameter, or refuses the command when it is out of range. */
export const within = (value: number, least: number, most: number): number =>
  Number.isInteger(value) && value >= least && value <= most ? value : refuse(Code.badCommand);
