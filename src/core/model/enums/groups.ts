// Groups that share expenses, and contacts.

export const ContactPickOutcome = ['cancelled', 'failed', 'noPhone', 'picked'] as const;
export type ContactPickOutcome = (typeof ContactPickOutcome)[number];

export const DongMemberStatus = ['accepted', 'pending', 'rejected'] as const;
export type DongMemberStatus = (typeof DongMemberStatus)[number];
