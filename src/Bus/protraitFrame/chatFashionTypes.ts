/** Kinds of rows of `cfg_chatFashion`. */
export const ChatFashionType = { ChatBg: 1, HeadFrame: 2 } as const;
export type ChatFashionType = (typeof ChatFashionType)[keyof typeof ChatFashionType];
