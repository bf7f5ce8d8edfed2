/*
 * Small texts and one check that several of the reference tables share, so that their wording
 * stays the same.
 */
import type { Texts, TextTriple } from '#core/model/language.ts';
import type { StatusChipProps } from '#core/ui/cards/status-chip.tsx';

export const activeText: TextTriple = ['فعال', 'Active', 'نشط'];

export const inactiveChip = (t: Texts): StatusChipProps => ({ label: t('غیرفعال', 'Inactive', 'غير نشط') });

/**
 * Spaces at the ends don't count: " a " has one letter and is refused.
 */
export const tooShort = (text: string): TextTriple | undefined =>
  text.trim().length < 2 ? ['دست‌کم دو حرف بنویس.', 'Write at least two letters.', 'اكتب حرفين على الأقل.'] : undefined;
