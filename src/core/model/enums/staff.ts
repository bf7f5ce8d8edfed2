// The staff console.

export const AiProfileStatus = ['disabled', 'notConfigured', 'ready'] as const;
export type AiProfileStatus = (typeof AiProfileStatus)[number];

export const AiEndpointMode = ['custom', 'inherit'] as const;
export type AiEndpointMode = (typeof AiEndpointMode)[number];

/**
 * The role is 'inherited' while the endpoint mode above is 'inherit'; the two are different
 * strings and can't be compared with each other.
 */
export const AiLinkRole = ['fallback', 'inherited', 'primary'] as const;
export type AiLinkRole = (typeof AiLinkRole)[number];

export const AnnouncementAssistKind = ['draft', 'rewrite', 'polish', 'expand', 'shorten', 'title', 'summary'] as const;
export type AnnouncementAssistKind = (typeof AnnouncementAssistKind)[number];

export const AnnouncementTone = ['neutral', 'formal', 'friendly', 'engaging', 'serious'] as const;
export type AnnouncementTone = (typeof AnnouncementTone)[number];

/**
 * Runs from the shortest to the longest, unlike AnnouncementCheck below, which is alphabetical.
 */
export const AnnouncementLength = ['short', 'medium', 'long'] as const;
export type AnnouncementLength = (typeof AnnouncementLength)[number];

/**
 * Has the three members of AiProfileStatus plus 'unknown'. A profile's status can be passed on as
 * an availability, but the reverse needs 'unknown' ruled out first.
 */
export const AnnouncementAssistAvailability = ['disabled', 'notConfigured', 'ready', 'unknown'] as const;
export type AnnouncementAssistAvailability = (typeof AnnouncementAssistAvailability)[number];

export const AnnouncementCheck = ['body', 'expiry', 'links', 'pushText', 'title'] as const;
export type AnnouncementCheck = (typeof AnnouncementCheck)[number];

export const CampaignStepError = ['body', 'offsetOrder', 'offsetRange', 'route', 'title', 'variable'] as const;
export type CampaignStepError = (typeof CampaignStepError)[number];

/** How a list of the server is narrowed down; "nil" and "nonil" need no value. */
export const FilterOp = ['eq', 'in', 'like', 'range', 'nil', 'nonil'] as const;
/**
 * Whether a filter is complete follows from its operator, not from the truthiness of its value:
 * 'eq' with 0 is complete, and so is 'nil' with nothing.
 */
export type FilterOp = (typeof FilterOp)[number];
