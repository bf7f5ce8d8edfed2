// Many buttons of a page are called the same, once for each record. Who sees them sees what they act on, and who hears them
// is told.
import { createContext, useContext } from 'react';

/** The id of what names the record to which the buttons inside belong. */
export const ActsOn = createContext<string | undefined>(undefined);

/** What describes a button: its record, and what else there is to say. */
export const useDescription = (also?: string) => [useContext(ActsOn), also].filter(Boolean).join(' ') || undefined;
