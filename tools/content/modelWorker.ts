/*
 * Hands makeModel, the builder of one 3D file, to work.
 */
import { makeModel } from './models';
import { work } from './parallel';

work(makeModel);
