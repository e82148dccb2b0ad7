/** The script that a page of the publisher's channel loads before the boot program. */
import { PublisherSDK } from './PublisherSDK';

new PublisherSDK();
