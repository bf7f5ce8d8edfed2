const turning = /[\p{Cc}\u202a-\u202e\u2066-\u2069]/gu;

/** A name without the invisible characters that turn writing around: "gnp.exe" could read as "exe.png" with them. */
export const unturned = (name: string): string => name.replace(turning, '');
