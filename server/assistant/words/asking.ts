// Whether a sentence asks, also where its mark was left out.

const asking = /[؟?]|(?<!\p{L})(?:آیا|هل|بدونم|بدانم|بدونیم|بدانیم)(?!\p{L})/u;

/** "می‌خواهم بدانم آیا می‌توانیم بخریم" */
export const isAskedIn = (text: string): boolean => asking.test(text);
