/** Result codes of the server. Their texts are in cfg_error. */
export const Code = {
  success: 1,
  busy: 2,
  notLoggedIn: 3,
  loggedInElsewhere: 4,
  maintenance: 5,
  badRequest: 6,
  nameTaken: 10,
  badCommand: 11,
  nameEmpty: 12,
  /** $1: the most characters that a name may have */
  nameTooLong: 13,
  nameMasked: 14,
  noSuchClass: 15,
  noSuchRole: 16,
  noMoreHeroes: 17,
  notEnoughDiamonds: 20,
  notEnoughGold: 21,
  notEnoughMaterial: 22,
  /** $1: the level that is asked for */
  levelTooLow: 23,
  notEnoughExp: 24,
  bagFull: 25,
  noSuchItem: 26,
  highestLevel: 27,
  expired: 28,
  noSuchTask: 30,
  taskNotDone: 31,
  alreadyClaimed: 32,
  notOpen: 40,
  tooSoon: 41,
  noTriesLeft: 42,
  noSuchMap: 50,
  chatTooFast: 51,
  nothingBetter: 60,
  nothingToMelt: 61,
  geneAbsorbed: 62,
  geneOfOtherClass: 63,
  tooManyClassGenes: 64,
  stoneWorn: 65,
  suitTooLow: 70,
  powerTooLow: 68,
  reagentLimit: 71,
  composeLimit: 72,
  composeFailed: 73,
  noRole: 100,
  itemsLacking: 151,
  dyeLocked: 152,
  noSuchMail: 260,
  giftInMail: 261,
  noMailToDelete: 262,
  nothingInMails: 263,
  noSuchPlayer: 360,
  aboutOneself: 361,
  alreadyFriends: 362,
  friendsFull: 363,
  otherFriendsFull: 364,
  noApplication: 365,
  blocked: 366,
  blockedByOther: 367,
  blackListFull: 368,
  bossDead: 667,
  mountKnown: 750,
  mountUnknown: 751,
  mountDriven: 752,
  mountNotDriven: 753,
  tooFewMounts: 754,
  highestMastery: 755,
  partBeforeTooLow: 756,
  highestPart: 757,
  noQuestionnaire: 2300,
} as const;

export type Code = (typeof Code)[keyof typeof Code];

/** Thrown by a handler that turns a request down: the client gets the code and shows its text. */
export class Refusal extends Error {
  constructor(
    readonly code: Code,
    /** Fill $1, $2, … in the text. */
    readonly params: readonly string[] = [],
  ) {
    super(`refused with code ${code}`);
  }
}

export function refuse(code: Code, ...params: readonly (string | number)[]): never {
  throw new Refusal(code, params.map(String));
}
