/*
 * Hands `makeSound` to `work` as soon as the module is loaded.
 */
import { work } from './parallel';
import { makeSound } from './sounds';

work(makeSound);
