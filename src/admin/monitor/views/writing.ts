/*
 * Joins the text picker and the language into one value that components can hand to plain text
 * helpers.
 */
import { useLanguage, useTexts } from '#core/state/language.ts';
import type { Writing } from '../logic/texts.ts';

export const useWriting = (): Writing => ({ t: useTexts(), language: useLanguage() });
