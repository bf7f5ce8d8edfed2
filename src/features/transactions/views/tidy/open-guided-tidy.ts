// Opens the guided tidy-up from anywhere; its code is fetched then.
export const openGuidedTidyUp = async (): Promise<number> => (await import('./guided-tidy.tsx')).showGuidedTidyUp();
