/** Key of the reagent page in the equipment window. */
export const REAGENT_PAGE = 'reagentmain';
