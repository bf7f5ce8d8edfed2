// Groups that share expenses, and contacts.

export const DongMemberStatus = ['accepted', 'pending', 'rejected'] as const;
export type DongMemberStatus = (typeof DongMemberStatus)[number];
