/*
 * Passes on the look rows built with the honours feature.
 */
import { lookRows } from '#content/features/honours';

export default lookRows;
