/**
 * Lists setup tasks and setup stages as two independent sets; both are alphabetical, so positions
 * give no sequence: 'established' stands before 'starting'.
 */
export const SetupTaskId = ['account', 'bankSms', 'install', 'layout', 'lock', 'transaction'] as const;
export type SetupTaskId = (typeof SetupTaskId)[number];

export const SetupStage = ['blank', 'established', 'starting'] as const;
export type SetupStage = (typeof SetupStage)[number];
