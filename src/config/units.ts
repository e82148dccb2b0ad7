/** 100% in the unit of rates and chances: tables, attributes and messages give them in ten-thousandths. */
export const WHOLE = 10_000;

/** Length of one step of a fight in milliseconds, on the client and on the server. */
export const STEP_MS = 100;
