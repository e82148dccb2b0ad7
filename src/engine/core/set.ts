/** Assigns several fields and returns the target. Unlike `Object.assign`, it checks their names and types. */
export const set = <T extends object>(target: T, props: Partial<NoInfer<T>>): T => Object.assign(target, props);
