const UNKNOWN = 'uiRes/headicon/head_icon.png';

/** Returns the head icon of a class, or a neutral one if the class is unknown or there is none. */
export const classHead = (classId: number | undefined): string => (classId && m.st.GetHeroHeadRes(classId)) || UNKNOWN;
