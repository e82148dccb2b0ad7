export { achievements as default } from '../achievements';
