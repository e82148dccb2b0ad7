/** The VIP level that gets the exclusive part of a supply card's daily reward. */
export const EXCLUSIVE_GRADE = 4;
