import { isRival } from '#server/features/duels/rivals';
import { isFunctionOpen } from '#server/features/functions';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import type { World } from '#server/game/World';

const MOST_MEMBERS = 4;
/** Row of cfg_functionopen. */
const TEAMS = 382101;

/** Everybody is asked whether to enter the copy now. */
export interface ReadyCheck {
  readonly endsAt: number;
  readonly ready: Set<Player>;
}

/** A copy that teams enter together. */
export interface TeamCopy {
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
  /** Who was invited, and by whom. */
  readonly invitations = new Map<Player, Player>();
  /** While it is on, applicants of this fight power join at once. */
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

  /** Whether somebody plays here, and not only the server's own people. */
  get hasPlayers(): boolean {
    return this.members.some((member) => !isRival(member));
  }

  /** Refuses whoever isn't the captain. */
  requireCaptain(player: Player): this {
    return this.captain === player ? this : refuse(Code.notCaptain);
  }
}

export const teamsIn = stateOf((_: World) => new Map<number | bigint, Team>());
export const placeOf = stateOf((_: Player): { team?: Team | undefined } => ({}));

export const teamsOf = (world: World): Team[] => [...teamsIn(world).values()];
/** The team that the player belongs to. */
export const joinedTeam = (player: Player): Team | undefined => placeOf(player).team;
export const teamById = (world: World, id: number | bigint): Team => teamsIn(world).get(id) ?? refuse(Code.teamGone);
export const requireTeam = (player: Player): Team => joinedTeam(player) ?? refuse(Code.noTeam);

/** The server's own people always are. */
export const isPresent = (player: Player): boolean => player.isOnline || isRival(player);
export const mayTeamUp = (player: Player): boolean => isRival(player) || isFunctionOpen(player, TEAMS);

/** The copies that teams can aim at. */
export const targetsOf = ({ game }: World): number[] =>
  [...(game.tables.cfg_instance?.rows.values() ?? [])].flatMap((row) => (row.form_team === 1 ? row.instance_type : []));
