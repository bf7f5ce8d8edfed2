// Hands the story of a period to the assistant.
import { askAssistantAbout } from '#core/live/ask-assistant.ts';
import { tr } from '#core/state/language.ts';

/** @param caption names the period */
export const askAboutStory = (caption: string) =>
  askAssistantAbout('report', tr(`روایت ${caption}`, `Story ${caption}`, `الحكاية ${caption}`));
