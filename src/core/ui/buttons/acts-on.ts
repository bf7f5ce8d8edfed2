// Many buttons of a page are called the same, once for each record. Who sees them sees what they act on, and who hears them
// is told.
import { createContext, useContext } from 'react';
import { say } from '../messages/say.tsx';

/** The id of what names the record to which the buttons inside belong. */
export const ActsOn = createContext<string | undefined>(undefined);

/** What describes a button: its record, and what else there is to say. */
export const useDescription = (also?: string) => [useContext(ActsOn), also].filter(Boolean).join(' ') || undefined;

/**
 * What a button does that waits for something: the keyboard still gets to it, and a press reads out for what.
 * @param reason the id of the text that says so; without it the button waits for nothing
 */
export function useReason(reason: string | undefined) {
  const heard = { 'aria-describedby': useDescription(reason), 'aria-disabled': reason ? true : undefined };
  const tell = reason ? () => say(document.getElementById(reason)?.textContent ?? '') : undefined;
  return { heard, tell };
}
