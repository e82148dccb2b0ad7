/** Types of the tabbed windows. */
export const CampaignWindow = { corps: 'Corps', appraise: 'AppraiseView', treasures: 'Treasures' } as const;
