import type { MessageClass } from './MessageClass';
import { messageClass, skarnvel_pt } from './package';

/** A message id with its classes, which are set up when they are first asked for. */
export class MessageRoute<Id extends number = number> {
  constructor(readonly id: Id) {}

  /** Of the request; a push has none. */
  get encoder(): MessageClass<object> | undefined {
    return this.find('Cs');
  }

  /** Of the reply or push; some requests have none. */
  get decoder(): MessageClass<object> | undefined {
    return this.find('Sc');
  }

  private find(side: 'Cs' | 'Sc'): MessageClass<object> | undefined {
    const name = `${side}_${this.id}`;
    return name in skarnvel_pt ? messageClass(name) : undefined;
  }
}
