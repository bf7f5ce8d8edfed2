// How widgets colour what they say.

export const UndoTone = ['danger', 'neutral', 'success'] as const;
export type UndoTone = (typeof UndoTone)[number];

export const SelectionTone = ['danger', 'neutral', 'primary'] as const;
export type SelectionTone = (typeof SelectionTone)[number];
