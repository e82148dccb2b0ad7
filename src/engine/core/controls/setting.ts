interface Drawn {
  redraw(): void;
}

/** A field whose change draws the control anew. */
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
