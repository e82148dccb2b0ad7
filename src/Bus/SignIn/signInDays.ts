import type { Sc_10090001 } from '#src/proto';

/** The state of a day in the calendar. */
export enum SignInDayState {
  OWNER,
  CANGET,
  /** A missed day that can be made up. */
  DELAY,
  NOT,
}

type SignIn = Pick<Sc_10090001, 'sign_num' | 'repair_num' | 'flag'>;

export const isSigned = ({ flag }: Pick<SignIn, 'flag'>): boolean => flag === 1;

/** Returns the states by day number. Only the day after the last signed one can be claimed. */
export function dayStates(days: number, signIn: SignIn): ReadonlyMap<number, SignInDayState> {
  const { sign_num, repair_num } = signIn;
  const stateOf = (day: number): SignInDayState => {
    if (day <= sign_num) return SignInDayState.OWNER;
    if (day > sign_num + 1) return SignInDayState.NOT;
    if (!isSigned(signIn)) return SignInDayState.CANGET;
    return repair_num > 0 ? SignInDayState.DELAY : SignInDayState.NOT;
  };
  return new Map(Array.from({ length: days }, (_, index) => [index + 1, stateOf(index + 1)]));
}
