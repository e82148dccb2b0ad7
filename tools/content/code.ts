/** Generates code from the message schema and the listings. */
import { makeListings } from './listings';
import { step } from './output';
import { makeProto } from './proto';

await step('messages', makeProto);
await step('listings', makeListings);
