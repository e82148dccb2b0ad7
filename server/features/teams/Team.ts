import { isRival } from '#server/features/duels/rivals';
import { isFunctionOpen } from '#server/features/functions';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import type { World } from '#server/game/World';

const MOST_MEMBERS = 4;
/** Row of cfg_functionopen. */
const TEAMS = 382101;

/** A running check of whether all members are ready to enter the copy. */
export interface ReadyCheck {
  readonly endsAt: number;
  readonly ready: Set<Player>;
}

/** A copy that teams enter together. */
export interface TeamCopy {
  /** Row of cfg_functionopen that unlocks the copy. */
  readonly opensWith?: FuncId;
  /** The exact number of members that the copy needs. Without it a team of any size may enter. */
  readonly size?: number;
  /** Refuses a team that may not enter now. It runs before the ready check and again at its end. */
  admit?(team: Team): void;
  /** Runs once all members are ready. */
  enter(team: Team): void;
  /** Whether the team is still in the copy. No ready check starts meanwhile. */
  isInside(team: Team): boolean;
}

const copies = new Map<number, TeamCopy>();

/** Registers a copy by its row of cfg_instance. */
export const addTeamCopy = (copyType: number, copy: TeamCopy): void => void copies.set(copyType, copy);

export const copyOf = ({ copyType }: Team): TeamCopy | undefined => copies.get(copyType);

/** Players who want to enter a copy together. */
export class Team {
  readonly id: number;
  readonly createdAt: number;
  /** In the order of joining. */
  readonly members: Player[];
  readonly applicants = new Set<Player>();
  /** Maps each invited player to the inviter. */
  readonly invitations = new Map<Player, Player>();
  /** While the limit is on, applicants with at least this fight power join automatically. */
  limit = { isOn: false, power: 0 };
  check: ReadyCheck | undefined;
  /** The last second in which the team was in a ready check or in its copy. */
  busyAt = Number.NEGATIVE_INFINITY;
  /** Ready checks that failed in a row. */
  failedChecks = 0;

  constructor(
    readonly world: World,
    public captain: Player,
    /** Row of cfg_instance. */
    public copyType: number,
  ) {
    this.id = world.game.nextId();
    this.createdAt = world.game.seconds;
    this.members = [captain];
  }

  get max(): number {
    return copyOf(this)?.size ?? MOST_MEMBERS;
  }

  get isInside(): boolean {
    return copyOf(this)?.isInside(this) ?? false;
  }

  get isFull(): boolean {
    return this.members.length >= this.max;
  }

  /** Whether the team has a member who is not a bot. */
  get hasPlayers(): boolean {
    return this.members.some((member) => !isRival(member));
  }

  /** Refuses anybody but the captain. */
  requireCaptain(player: Player): this {
    return this.captain === player ? this : refuse(Code.notCaptain);
  }
}

export const teamsIn = stateOf((_: World) => new Map<number | bigint, Team>());
export const placeOf = stateOf((_: Player): { team?: Team | undefined } => ({}));

export const teamsOf = (world: World): Team[] => [...teamsIn(world).values()];
export const joinedTeam = (player: Player): Team | undefined => placeOf(player).team;
export const teamById = (world: World, id: number | bigint): Team => teamsIn(world).get(id) ?? refuse(Code.teamGone);
export const requireTeam = (player: Player): Team => joinedTeam(player) ?? refuse(Code.noTeam);

/** Bots always count as present. */
export const isPresent = (player: Player): boolean => player.isOnline || isRival(player);
/** Whether a player has been offline for that long. */
export const isAway = (player: Player, seconds: number): boolean =>
  !isPresent(player) && player.game.seconds - player.leftAt >= seconds;
export const mayTeamUp = (player: Player): boolean => isRival(player) || isFunctionOpen(player, TEAMS);

/** Whether the player has unlocked the team's copy. */
export function isOpenTo(player: Player, team: Team): boolean {
  const { opensWith } = copyOf(team) ?? {};
  return isRival(player) || !opensWith || isFunctionOpen(player, opensWith);
}

/** Returns the copies that a team can choose. */
export const targetsOf = ({ game }: World): number[] =>
  [...game.tables.cfg_instance.rows.values()].flatMap((row) => (row.form_team === 1 ? row.instance_type : []));
