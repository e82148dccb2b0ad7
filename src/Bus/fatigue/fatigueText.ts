/**
 * Language ids of the form's explanation and the alert's text.
 */
export const FatigueText = { registration: 53700, alert: 53701 } as const;
