/** Returns all rows of a table in table order. */
export const rowsOf = <Name extends keyof Tables>(name: Name): Tables[Name][] => [...m.st.table[name].rows.values()];
