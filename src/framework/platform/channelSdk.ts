/** Loaded inside the native shell, before the boot program's managers start. */
import { PublisherSDK } from './PublisherSDK';

new PublisherSDK();
