import type { MessageClass } from './MessageClass';
import { messageClass, skarnvel_pt } from './package';

/** A message id with its classes, which are built on first use. */
export class MessageRoute<Id extends number = number> {
  constructor(readonly id: Id) {}

  /** The request class. Pushes have none. */
  get encoder(): MessageClass<object> | undefined {
    return this.find('Cs');
  }

  /** The reply or push class. Some requests have none. */
  get decoder(): MessageClass<object> | undefined {
    return this.find('Sc');
  }

  private find(side: 'Cs' | 'Sc'): MessageClass<object> | undefined {
    const name = `${side}_${this.id}`;
    return name in skarnvel_pt ? messageClass(name) : undefined;
  }
}
