/** Fixed values of this build, which its servers and its shell share. */
export const settings = {
  /** The page's "token" parameter inside the native shell. */
  pageToken: 'kladvox',
  /** Key for signing HTTP requests. */
  signingKey: 'q7#Rt2!mZx9$Lw4&Vb6*Ny1^Kc8@Hd3%Gf5(Js0)Pa-Ue_Ti+Yo=Wr~Mk.Xn',
  /** Marks a remembered account as complete. It is never sent. */
  defaultPassword: '123456',
  /** Used when the environment record has no API server. */
  defaultApiUrl: 'http://127.0.0.1:8080/api',
  /** Licences shown on the login screen, each with the URL of its registry. */
  licences: {
    site: { text: '网站备案号：本地开发版', url: 'https://beian.miit.gov.cn/' },
    culture: { text: '网络文化经营许可证：本地开发版', url: 'https://www.mct.gov.cn/' },
  },
} as const;
