export { pointAwards as default } from '../achievements';
