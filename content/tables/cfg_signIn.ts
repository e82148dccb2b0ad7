export { signInDays as default } from '#content/features/signIn';
