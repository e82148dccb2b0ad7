/** All rows of a table, in its order. */
export const rowsOf = <Name extends keyof Tables>(name: Name): Tables[Name][] => [
  ...(m.st.table[name]?.rows.values() ?? []),
];
