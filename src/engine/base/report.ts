type ErrorListener = (error: unknown, during: string) => void;

let listener: ErrorListener = (error, during) => console.error(`${during}:`, error);

/** Chooses who hears of errors that the engine caught. The start-up hands them on to the error log. */
export function onError(to: ErrorListener): void {
  listener = to;
}

/** Tells of an error without stopping what goes on around it: the frame, the other listeners, the next message. */
export function report(error: unknown, during: string): void {
  listener(error, during);
}
