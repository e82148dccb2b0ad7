/** Ids of the main screen buttons. */
export const CampaignButton = { corps: 315, appraise: 316, pray: 204, treasures: 318 } as const;

/** Types of the tabbed windows. */
export const CampaignWindow = { corps: 'Corps', appraise: 'AppraiseView', treasures: 'Treasures' } as const;
