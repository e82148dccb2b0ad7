hideLoading();

export {};
