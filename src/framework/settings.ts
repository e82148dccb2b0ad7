/** Fixed values of this build, which its servers and its shell share. */
export const settings = {
  /** The page's "token" parameter inside the native shell. */
  pageToken: 'kladvox',
  /** Signs HTTP requests. */
  signingKey: 'q7#Rt2!mZx9$Lw4&Vb6*Ny1^Kc8@Hd3%Gf5(Js0)Pa-Ue_Ti+Yo=Wr~Mk.Xn',
  /** Marks a remembered account as complete; nothing sends it. */
  defaultPassword: '123456',
  /** For an environment record that names no API server. */
  defaultApiUrl: 'http://127.0.0.1:8080/api',
} as const;
