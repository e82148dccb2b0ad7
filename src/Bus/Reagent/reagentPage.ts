/** The reagents' page of the equipment window. */
export const REAGENT_PAGE = 'reagentmain';
