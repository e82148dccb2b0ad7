export { signInDays as default } from '#content/signIn';
