export { signInDays as default } from '../signIn';
