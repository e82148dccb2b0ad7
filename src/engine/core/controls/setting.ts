interface Drawn {
  redraw(): void;
}

/** Decorator for a field that redraws the control when it changes. */
export function setting<Control extends Drawn, Value>(
  { get, set }: ClassAccessorDecoratorTarget<Control, Value>,
  _context: ClassAccessorDecoratorContext<Control, Value>,
): ClassAccessorDecoratorResult<Control, Value> {
  return {
    set(value) {
      if (Object.is(value, get.call(this))) return;
      set.call(this, value);
      this.redraw();
    },
  };
}
